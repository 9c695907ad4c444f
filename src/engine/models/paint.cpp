#include "paint.h"

#include "engine/draw/cameras/light.h"

#include <algorithm>
#include <iterator>

// Light is computed per vertex, since nobody can see the difference. The light and the patterns
// must match those in tools/shapes/icon.cpp, or things look different from their icons.
static const char* const light = R"(
uniform sampler2DArray picture;
uniform sampler2DArray softShadePicture;
uniform vec3 lightWay, litColour, shadeColour, rimColour;
uniform float softShade, paintDebugView;
vec3 times, plus, glintWay;
float rim, glint;
vec4 ColourOf(int row) { return texelFetch(picture, ivec3(int(colour.r * 255. + .5), row, 0), 0); }
float Light(float gloss) {
    float open = colour.g;
    vec3 sun = -lightWay, n = normalize(normal), toEye = normalize(turn * (eye - place));
    float up = n.y * .5 + .5, lit = smoothstep(-.25, .55, dot(n, sun));
    vec3 shade = shadeColour * mix(vec3(.80, .67, .74), vec3(1), up);
    times = mix(shade, litColour * 1.04, lit) * mix(vec3(.74, .53, .58), vec3(1), open);
    float edge = 1. - max(dot(n, toEye), 0.);
    rim = edge * edge * edge * up * .75 * open;
    rim *= 1. - smoothstep(.9, 1., n.y);  // not on table tops
    glintWay = normalize(sun + vec3(0, .35, 0) + toEye);
    glint = smoothstep(.86, .98, dot(n, glintWay)) * gloss * open;
    plus = rimColour * rim;
    if (softShade > 0.) {
        float left = textureLod(softShadePicture, vec3(onScreen, 0), 0.).r;
        times *= mix(vec3(1), mix(vec3(.70, .52, .62), vec3(1), left), softShade);
    }
    if (paintDebugView > 0.) {
        plus = paintDebugView < 1.5 ? vec3(edge) : paintDebugView < 2.5 ? n * .5 + .5
             : paintDebugView < 3.5 ? vec3(texel.xy, 0)
             : vec3(textureLod(softShadePicture, vec3(onScreen, 0), 0.).r);
        times = vec3(0);
    }
    return edge;
}
void LightInOneColour(float gloss) {
    Light(gloss);
    times += .5 * rim + .6 * glint;
    plus += .4 * glint;
}
)";

static const char* const plainVertexCode = R"(
void ShadePoint() {
    vec4 base = ColourOf(0);
    Light(base.a);
    vec3 strand = mix(base.rgb, ColourOf(1).rgb, colour.b);
    plus += ColourOf(2).rgb * .5 * rim + ColourOf(3).rgb * glint;
    tint = vec4(strand * times + plus, 1) * wholeTint;
}
)";

// Highlights with sharp edges must be computed per pixel, because vertices are too far apart.
static const char* const polishedVertexCode = R"(
out vec3 shineWay, shine;
void ShadePoint() {
    vec4 base = ColourOf(0);
    Light(base.a);
    plus += ColourOf(2).rgb * .5 * rim;
    tint = vec4(base.rgb * times + plus, 1) * wholeTint;
    shineWay = glintWay;
    shine = mix(ColourOf(3).rgb, vec3(1), .5) * base.a * colour.g * wholeTint.rgb;
}
)";

static const char* const polishedPixelCode = R"(
in vec3 shineWay, shine;
vec4 Shade(vec4 c) {
    return vec4(tint.rgb + shine * smoothstep(.90, .97, dot(normalize(normal), shineWay)), 1);
}
)";

static const char* const patternedVertexCode = R"(
out vec3 second;
void ShadePoint() {
    vec4 base = ColourOf(0), other = ColourOf(1);
    LightInOneColour(base.a);
    tint = vec4(base.rgb * times + plus, 1) * wholeTint;
    second = (other.rgb * times + plus) * wholeTint.rgb;
    uv.z = other.a * 255.;
}
)";

// Draws the patterns in the shader, so that they are sharp at any size.
static const char* const patternedPixelCode = R"(
in vec3 second;
vec4 Shade(vec4 c) {
    vec2 p = uv.xy, f = fract(p);
    float soft = max(fwidth(p.y), .001), mask;
    if (uv.z < 1.5) {  // dots
        float far = min(length(f - .25), length(f - .75));
        mask = 1. - smoothstep(.09 - soft, .09 + soft, far);
    } else if (uv.z < 2.5) {  // stripes
        mask = smoothstep(-soft, soft, .25 - abs(fract(p.y * 1.25) - .5));
    } else {  // check
        vec2 bands = smoothstep(vec2(-soft), vec2(soft), .25 - abs(f - .5));
        mask = (bands.x + bands.y) * .5;
    }
    return vec4(mix(tint.rgb, second, mask), 1);
}
)";

static const char* const clothVertexCode = R"(
uniform sampler2DArray shine, reflectionObjects;
uniform float reflective, reflectionPower, hasReflectionObjects;
uniform vec4 luminanceInOut;
out vec3 second;
out vec4 over;
bool ShowsLuminance() { return reflective * hasReflectionObjects > 1.5; }  // for developers
// Smooth cloth reflects what shines in the room, bent by its folds.
vec3 Reflected() {
    if (reflective * hasReflectionObjects < .5) return vec3(0);
    vec3 n = normalize(normal);
    vec3 seen = textureLod(reflectionObjects, vec3(onScreen + n.xy * vec2(.3, -.3), 0), 0.).rgb;
    float bright = dot(seen, vec3(.3, .59, .11)), range = max(luminanceInOut.y - luminanceInOut.x, .01);
    float counts = clamp((bright - luminanceInOut.x) / range, 0., 1.);
    if (ShowsLuminance()) return vec3(counts);
    float mirrored = mix(luminanceInOut.z, luminanceInOut.w, counts);
    return seen / max(bright, .05) * mirrored * reflectionPower * colour.g;
}
void ShadePoint() {
    float edge = Light(ColourOf(0).a);
    vec3 reflected = Reflected();
    plus += reflected;
    vec3 gleam = textureLod(shine, vec3(edge, .5, 0), 0.).rgb * colour.g;
    times += .5 * rim + .6 * gleam;
    second = (plus + .4 * gleam) * wholeTint.rgb;
    tint = vec4(times, 1) * wholeTint;
    over = ColourOf(1);
    if (!ShowsLuminance()) return;
    tint = vec4(0, 0, 0, 1);
    second = reflected;
}
)";

static const char* const clothPixelCode = R"(
uniform sampler2DArray cloth;
in vec3 second;
in vec4 over;
vec4 Shade(vec4 c) {
    vec3 woven = mix(texture(cloth, vec3(uv.xy, 0)).rgb, over.rgb, over.a);
    return vec4(woven * tint.rgb + second, 1);
}
)";

void AddPaintShaders() {
    AddShader("Paint", "vec4 Shade(vec4 c) { return tint; }", ShaderKind::Closed,
              std::string(light) + plainVertexCode);
    AddShader("PolishedPaint", polishedPixelCode, ShaderKind::Closed,
              std::string(light) + polishedVertexCode);
    AddShader("PatternedPaint", patternedPixelCode, ShaderKind::Closed,
              std::string(light) + patternedVertexCode);
    AddShader("ClothPaint", clothPixelCode, ShaderKind::Closed,
              std::string(light) + clothVertexCode);
}

namespace Paint {
static Material MakeInDefaultLight(const char* shader) {
    Material paint(shader);
    LightLook().WriteTo(paint);
    return paint;
}
const Material plain = MakeInDefaultLight("Paint"), polished = MakeInDefaultLight("PolishedPaint"),
               patterned = MakeInDefaultLight("PatternedPaint"),
               cloth = MakeInDefaultLight("ClothPaint");

// In the order of patternedPixelCode, which draws all further patterns like the last one.
int NumberOfPattern(std::string_view name) {
    static constexpr std::string_view patterns[] = {"", "dots", "stripes", "check"};
    const auto found = std::ranges::find(patterns, name);
    return found != std::end(patterns) ? int(found - patterns) : 0;
}
}  // namespace Paint
