#include "blur.h"

#include "material.h"
#include "renderer.h"
#include "texture.h"

// Averages nine pixels in a row. The middle ones have the most weight.
static Material MakeBlurMaterial(const char* name, const char* way) {
    AddShader(name, std::string("uniform float blurOffset;\nconst vec2 way = ") + way + R"(;
vec4 Shade(vec4 c) {
    vec2 step = way * blurOffset / vec2(textureSize(picture, 0).xy);
    vec4 sum = c * .2;
    for (int i = 1; i <= 4; ++i) {
        vec3 there = vec3(step * float(i), 0);
        sum += (texture(picture, uv + there) + texture(picture, uv - there)) * (.16 - .024 * float(i));
    }
    return sum;
}
)");
    return Material(name);
}

void BlurPicture(const Texture& from, const Target& aside, const Target& to, float offset) {
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return;
    static Material across = MakeBlurMaterial("BlurAcross", "vec2(1, 0)"),
                    down = MakeBlurMaterial("BlurDown", "vec2(0, 1)");
    for (Material* const material : {&across, &down}) material->Set("blurOffset", offset);
    renderer->Copy(from, aside, &across);
    renderer->Copy(aside, to, &down);
}
