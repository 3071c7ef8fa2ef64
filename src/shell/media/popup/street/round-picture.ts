/**
 * Draws a picture taken all around with WebGL, working out for each pixel which direction it looks
 * in. The constructor leaves one program, one buffer and one texture bound, so show only uploads a
 * picture and draw only sets the view and paints. A picture has to be uploaded before it can be
 * drawn, and show does not draw by itself. These corners form a single triangle, larger than the
 * window, that covers it whole.
 */
const CORNERS = new Float32Array([-1, -1, 3, -1, -1, 3]);
const QUARTER = Math.PI / 2;

const VERTEX = `
  attribute vec2 corner;
  varying vec2 at;
  void main() { at = corner; gl_Position = vec4(corner, 0., 1.); }`;

/** Where each point of the window looks, and what the picture shows there. */
const FRAGMENT = `
  precision highp float;
  varying vec2 at;
  uniform sampler2D picture;
  uniform vec2 look;
  uniform vec2 wide;
  void main() {
    vec3 ray = vec3(at * wide, 1.);
    float s = sin(look.y), c = cos(look.y);
    ray = vec3(ray.x, ray.y * c + ray.z * s, ray.z * c - ray.y * s);
    float yaw = look.x + atan(ray.x, ray.z);
    float pitch = asin(ray.y / length(ray));
    gl_FragColor = texture2D(picture, vec2(fract(.5 + yaw / 6.2831853), .5 - pitch / 3.1415927));
  }`;

/** Draws what one sees in a picture taken all around. It is drawn only when something changes. */
export class RoundPicture {
  private readonly gl: WebGLRenderingContext;
  private readonly look: WebGLUniformLocation | null;
  private readonly wide: WebGLUniformLocation | null;

  constructor(private readonly canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl', { antialias: false });
    // StreetViewComponent catches this and shows its notice instead of the street.
    if (!gl) throw new Error('This browser draws no panoramas.');
    this.gl = gl;
    const program = gl.createProgram()!;
    for (const [kind, source] of [
      [gl.VERTEX_SHADER, VERTEX],
      [gl.FRAGMENT_SHADER, FRAGMENT],
    ] as const) {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      gl.attachShader(program, shader);
    }
    gl.linkProgram(program);
    gl.useProgram(program);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, CORNERS, gl.STATIC_DRAW);
    const corner = gl.getAttribLocation(program, 'corner');
    gl.enableVertexAttribArray(corner);
    gl.vertexAttribPointer(corner, 2, gl.FLOAT, false, 0, 0);
    this.look = gl.getUniformLocation(program, 'look');
    this.wide = gl.getUniformLocation(program, 'wide');
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
    // WebGL 1 samples a picture whose sides are no powers of two only with clamped edges and a
    // filter without mipmaps. With the defaults such a picture would come out black.
    for (const [name, value] of [
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
  }

  show(picture: HTMLImageElement): void {
    const { gl } = this;
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGB, gl.RGB, gl.UNSIGNED_BYTE, picture);
  }

  /** Both in degrees. */
  draw(heading: number, pitch: number): void {
    const { canvas, gl } = this;
    // Setting the size also clears the canvas, and the viewport does not follow by itself.
    canvas.width = canvas.clientWidth;
    canvas.height = canvas.clientHeight;
    gl.viewport(0, 0, canvas.width, canvas.height);
    // A quarter turn over 2.4 is 37.5 degrees, so 75 degrees are seen from top to bottom. The
    // tangent is about 0.767; at 1600 by 900 the width becomes about 1.364. Math.max below keeps a
    // canvas without height from dividing by zero.
    const high = Math.tan(QUARTER / 2.4);
    gl.uniform2f(this.look, (heading * Math.PI) / 180, (pitch * Math.PI) / 180);
    gl.uniform2f(this.wide, (high * canvas.width) / Math.max(1, canvas.height), high);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
  }

  end(): void {
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}
