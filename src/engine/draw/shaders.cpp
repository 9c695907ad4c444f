#include "shaders.h"

#include "draw_log.h"
#include "engine/draw/pages/pages.h"
#include "texture.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <functional>
#include <set>
#include <stdexcept>

namespace {
struct ShaderCode {
    std::string code;
    ShaderKind kind;
    std::string perVertexCode;
};

// Shows one side of a straight line on the texture. The edge is soft, one pixel wide.
const char* const halfPlaneCode = R"(
uniform vec3 line;
vec4 Shade(vec4 c) {
    float inside = dot(line, vec3(uv.xy, 1));
    return c * clamp(inside / max(fwidth(inside), 1e-6) + 0.5, 0, 1);
}
)";

// Smooths a picture on a transparent background. Its outline is blended more than the edges inside.
const char* const smoothOutlineCode = R"(
vec4 Shade(vec4 c) {
    vec3 pixel = vec3(0.5 / vec2(textureSize(picture, 0).xy), 0), other = pixel * vec3(1, -1, 0);
    vec4 around = texture(picture, uv + pixel) + texture(picture, uv - pixel) +
                  texture(picture, uv + other) + texture(picture, uv - other);
    return (around.a > 3.99 ? SmoothEdges(picture, uv) : around * 0.25) * tint;
}
)";

std::map<std::string, ShaderCode, std::less<>>& KnownShaders() {
    static std::map<std::string, ShaderCode, std::less<>> known{
        {"Picture", {"vec4 Shade(vec4 c) { return c; }", ShaderKind::Blended, {}}},
        {"Solid", {"vec4 Shade(vec4 c) { return c; }", ShaderKind::Solid, {}}},
        {"SmoothEdges",
         {"vec4 Shade(vec4 c) { return SmoothEdges(picture, uv); }", ShaderKind::Blended, {}}},
        {"SmoothOutline", {smoothOutlineCode, ShaderKind::Blended, {}}},
        {"HalfPlane", {halfPlaneCode, ShaderKind::Blended, {}}}};
    return known;
}

const char* const vertexCode = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 texel;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec3 upright;
uniform mat4 toScreen;
uniform mat3 turn;
uniform vec4 wholeTint, maskAcross, maskDown, lightAcross, lightDown;
out vec3 uv, normal;
out vec4 tint;
out vec2 maskUv;
#ifdef LIT
out vec2 lightUv;
#endif
#ifdef FOGGED
out float away;
#endif
#ifdef SHADES_POINTS
uniform vec3 eye;
uniform float upwards;
vec2 onScreen;  // from 0 to 1, from the upper left corner
void ShadePoint();
#endif
void main() {
    uv = vec3(texel.xy, mod(texel.z, pagesPerTexture));
    normal = turn * upright;
    tint = colour * wholeTint;
    maskUv = vec2(dot(maskAcross, vec4(place, 1)), dot(maskDown, vec4(place, 1)));
    gl_Position = toScreen * vec4(place, 1);
#ifdef LIT
    lightUv = vec2(dot(lightAcross, vec4(place, 1)), dot(lightDown, vec4(place, 1)));
#endif
#ifdef FOGGED
    away = gl_Position.w;
#endif
#ifdef SHADES_POINTS
    onScreen = gl_Position.xy / gl_Position.w * vec2(.5, -.5 * upwards) + .5;
    ShadePoint();
#endif
}
)";

// The code that all shaders share. Each adds a Shade function of its own.
const char* const fragmentCode = R"(
in vec3 uv, normal;
in vec4 tint;
in vec2 maskUv;
out vec4 result;
uniform sampler2DArray picture, maskPicture;
#ifdef LIT
in vec2 lightUv;
uniform sampler2DArray lightPicture;
#endif
#ifdef FOGGED
in float away;
uniform vec4 fogColour;
uniform vec2 fogReach;
#endif

float EdgeLight(sampler2DArray from, vec3 place, vec2 away) {
    return dot(texture(from, place + vec3(away, 0)).rgb, vec3(0.3, 0.59, 0.11));
}
// For all shaders: blends along an edge. Changes nothing where there is little contrast.
vec4 SmoothEdges(sampler2DArray from, vec3 place) {
    vec2 pixel = 0.5 / vec2(textureSize(from, 0).xy);
    float a = EdgeLight(from, place, -pixel), b = EdgeLight(from, place, vec2(pixel.x, -pixel.y));
    float d = EdgeLight(from, place, vec2(-pixel.x, pixel.y)), e = EdgeLight(from, place, pixel);
    vec2 along = vec2(d + e - a - b, a + d - b - e);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.03), -3.0, 3.0) * pixel;
    along *= step(0.06, max(max(a, b), max(d, e)) - min(min(a, b), min(d, e)));
    return (texture(from, place + vec3(along, 0)) + texture(from, place - vec3(along, 0))) * 0.5;
}

vec4 Shade(vec4 c);
void main() {
    vec4 c = Shade(texture(picture, uv) * tint);
#ifdef LIT
    c.rgb = min(c.rgb * texture(lightPicture, vec3(lightUv, 0)).rgb * (255.0 / 128.0), c.a);
#endif
#ifdef FOGGED
    float fog = clamp((away - fogReach.x) * fogReach.y, 0, 1) * fogColour.a;
    c.rgb = mix(c.rgb, fogColour.rgb * c.a, fog);
#endif
#ifdef MASKED
    vec2 inside = step(vec2(0), maskUv) * step(maskUv, vec2(1));
    c *= texture(maskPicture, vec3(maskUv, 0)).a * inside.x * inside.y;
#endif
    result = c;
}
)";

// What the engine sets itself, in the code above. A sampler that is missing here is taken for a
// value of the material, and loses its texture. If the renderer sets a new one, also add what it
// depends on to Appearance; otherwise, changes of it don't redraw the screen.
constexpr std::string_view ownInputs[] = {"toScreen",  "turn",         "wholeTint",   "maskAcross",
                                          "maskDown",  "picture",      "maskPicture", "lightAcross",
                                          "lightDown", "lightPicture", "eye",         "upwards",
                                          "fogColour", "fogReach"};

// The names of all values that compiled shaders read.
std::set<std::string, std::less<>> valuesOfShaders;

unsigned Compile(unsigned kind, const std::string& name, const std::string& code) {
    const unsigned shader = glCreateShader(kind);
    const char* const text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char problem[1000] = "";
    glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
    glDeleteShader(shader);
    throw std::runtime_error("The shader \"" + name + "\" isn't valid: " + problem);
}
}  // namespace

void AddShader(std::string name, std::string code, ShaderKind kind, std::string pointCode) {
    KnownShaders().insert_or_assign(std::move(name),
                                    ShaderCode{std::move(code), kind, std::move(pointCode)});
}

bool HasShader(std::string_view name) { return KnownShaders().contains(name); }

ShaderKind KindOfShader(std::string_view name) {
    const auto known = KnownShaders().find(name);
    return known != KnownShaders().end() ? known->second.kind : ShaderKind::Blended;
}

ShaderProgram::ShaderProgram(const std::string& name, const std::string& code,
                             const std::string& pointCode, PixelEffects under) {
    std::string head = epoxy_gl_version() < 33
                           ? "#version 140\n#extension GL_ARB_explicit_attrib_location : require\n"
                           : "#version 330 core\n";
    head += Format("#define pagesPerTexture {0}.0\n", Pages::perTexture);
    if (under.mask) head += "#define MASKED\n";
    if (under.fog) head += "#define FOGGED\n";
    if (under.light) head += "#define LIT\n";
    if (!pointCode.empty()) head += "#define SHADES_POINTS\n";
    const unsigned parts[] = {Compile(GL_VERTEX_SHADER, name, head + vertexCode + pointCode),
                              Compile(GL_FRAGMENT_SHADER, name, head + fragmentCode + code)};
    id_ = glCreateProgram();
    for (const unsigned part : parts) glAttachShader(id_, part);
    glLinkProgram(id_);
    for (const unsigned part : parts) glDeleteShader(part);
    FindInputs();
    Use();
    glUniform1i(FindLocation("picture"), 0);
    glUniform1i(FindLocation("maskPicture"), 1);
    glUniform1i(FindLocation("lightPicture"), 2);
}

ShaderProgram::~ShaderProgram() { glDeleteProgram(id_); }

void ShaderProgram::Use() const { glUseProgram(id_); }

int ShaderProgram::FindLocation(const char* value) const {
    return glGetUniformLocation(id_, value);
}

void ShaderProgram::FindInputs() {
    int count = 0;
    glGetProgramiv(id_, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; ++i) {
        char name[100];
        int size = 0;
        unsigned type = 0;
        glGetActiveUniform(id_, unsigned(i), sizeof name, nullptr, &size, &type, name);
        if (std::ranges::find(ownInputs, name) != std::end(ownInputs)) continue;
        inputs_.push_back({name, FindLocation(name), type});
        valuesOfShaders.insert(name);
    }
}

bool IsReadByShaders(std::string_view value) { return valuesOfShaders.contains(value); }

void ShaderProgram::SetValues(const Material* material) const {
    int unit = 3;  // 0 to 2 are the picture, its mask and its light
    for (const Input& input : inputs_) {
        const ShaderValues::Value* found = material ? material->Find(input.name) : nullptr;
        if (!found) found = globalShaderValues.Find(input.name);
        const ShaderValue v = found ? found->value : ShaderValue{};
        switch (input.type) {
            case GL_FLOAT: glUniform1f(input.location, v.x); break;
            case GL_FLOAT_VEC2: glUniform2f(input.location, v.x, v.y); break;
            case GL_FLOAT_VEC3: glUniform3f(input.location, v.x, v.y, v.z); break;
            case GL_FLOAT_VEC4: glUniform4f(input.location, v.x, v.y, v.z, v.w); break;
            case GL_SAMPLER_2D_ARRAY:
                glActiveTexture(unsigned(GL_TEXTURE0 + unit));
                glBindTexture(GL_TEXTURE_2D_ARRAY,
                              found && found->texture ? found->texture->Id() : 0);
                glUniform1i(input.location, unit++);
        }
    }
    glActiveTexture(GL_TEXTURE0);
}

const ShaderProgram& Shaders::Find(const std::string& name, PixelEffects under) {
    const auto made = programs_.find({name, under});
    if (made != programs_.end()) return made->second;
    auto known = KnownShaders().find(name);
    if (known == KnownShaders().end()) {
        Log::Warning(drawLog,
                     "There is no shader \"{0}\", so anything that uses it is drawn plainly", name);
        known = KnownShaders().find("Picture");
    }
    const auto make = [&](const ShaderCode& shader) -> const ShaderProgram& {
        return programs_
            .emplace(std::piecewise_construct, std::forward_as_tuple(name, under),
                     std::forward_as_tuple(name, shader.code, shader.perVertexCode, under))
            .first->second;
    };
    try {
        return make(known->second);
    } catch (const std::runtime_error& error) {  // a downloaded shader may be broken
        Log::Error(drawLog, "{0} Anything that uses it is drawn plainly", error.what());
        return make(KnownShaders().at("Picture"));
    }
}
