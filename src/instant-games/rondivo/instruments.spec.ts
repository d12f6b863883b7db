import { facesOf, newReel, rondivoInstruments, turned } from './instruments';

it('a reel stops on the instrument that was drawn, whatever the order of its faces', () => {
  for (let round = 0; round < 20; round++) {
    const reel = newReel();
    expect(facesOf(reel)).toHaveLength(12);
    for (const { id } of rondivoInstruments) {
      const stopped = turned(reel, id, 2.5);
      expect(facesOf(stopped)[stopped.face]!.id).toBe(id);
    }
  }
});
