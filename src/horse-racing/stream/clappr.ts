/** What the script of the video player defines. */
export interface ClapprPlayer {
  stop(): void;
  destroy(): void;
}

export interface Clappr {
  Player: new (options: {
    source: string;
    autoPlay: boolean;
    parentId: string;
    height: string;
    width: string;
  }) => ClapprPlayer;
}
