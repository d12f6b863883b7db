import al from '../../styles/themes/al.css' with { loader: 'file' };
import bc from '../../styles/themes/bc.css' with { loader: 'file' };
import br from '../../styles/themes/br.css' with { loader: 'file' };
import cm from '../../styles/themes/cm.css' with { loader: 'file' };
import do_ from '../../styles/themes/do.css' with { loader: 'file' };
import el from '../../styles/themes/el.css' with { loader: 'file' };
import fe from '../../styles/themes/fe.css' with { loader: 'file' };
import gr from '../../styles/themes/gr.css' with { loader: 'file' };
import hv from '../../styles/themes/hv.css' with { loader: 'file' };
import ib from '../../styles/themes/ib.css' with { loader: 'file' };
import jn from '../../styles/themes/jn.css' with { loader: 'file' };
import kt from '../../styles/themes/kt.css' with { loader: 'file' };
import lf from '../../styles/themes/lf.css' with { loader: 'file' };
import lm from '../../styles/themes/lm.css' with { loader: 'file' };
import mr from '../../styles/themes/mr.css' with { loader: 'file' };
import np from '../../styles/themes/np.css' with { loader: 'file' };
import nt from '../../styles/themes/nt.css' with { loader: 'file' };
import oc from '../../styles/themes/oc.css' with { loader: 'file' };
import pr from '../../styles/themes/pr.css' with { loader: 'file' };
import qv from '../../styles/themes/qv.css' with { loader: 'file' };
import rs from '../../styles/themes/rs.css' with { loader: 'file' };
import st from '../../styles/themes/st.css' with { loader: 'file' };
import tu from '../../styles/themes/tu.css' with { loader: 'file' };
import uv from '../../styles/themes/uv.css' with { loader: 'file' };
import vr from '../../styles/themes/vr.css' with { loader: 'file' };
import wd from '../../styles/themes/wd.css' with { loader: 'file' };

/**
 * Where the build has put each theme. The names change with the contents, so that a browser never shows a new page in
 * an old look.
 */
export const THEME_SHEETS: Readonly<Record<string, string>> = {
  al,
  bc,
  br,
  cm,
  do: do_,
  el,
  fe,
  gr,
  hv,
  ib,
  jn,
  kt,
  lf,
  lm,
  mr,
  np,
  nt,
  oc,
  pr,
  qv,
  rs,
  st,
  tu,
  uv,
  vr,
  wd,
};
