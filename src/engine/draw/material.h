// How something is drawn: a shader by its name and the values that it reads by theirs. Whoever
// shares a material shares its values; a copy has its own.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/vector.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class MemberList;
class Texture;

// Up to four numbers.
struct ShaderValue {
    float x = 0, y = 0, z = 0, w = 0;

    ShaderValue() = default;
    ShaderValue(float x, float y = 0, float z = 0, float w = 0) : x(x), y(y), z(z), w(w) {}
    ShaderValue(Vector2 v) : x(v.x), y(v.y) {}
    ShaderValue(Vector3 v) : x(v.x), y(v.y), z(v.z) {}
    ShaderValue(Colour c) : x(c.r), y(c.g), z(c.b), w(c.a) {}
    bool operator==(const ShaderValue&) const = default;
};

using SharedTexture = std::shared_ptr<const Texture>;

// Values and textures by name; a handful, so that a plain list is fastest.
class ShaderValues {
public:
    struct Value {
        std::string name;
        ShaderValue value;
        SharedTexture texture;  // none for numbers
    };

    void Set(std::string_view name, ShaderValue value) { At(name).value = value; }
    void Set(std::string_view name, SharedTexture texture) {
        At(name).texture = std::move(texture);
    }
    void Remove(std::string_view name);
    ShaderValue Get(std::string_view name) const;  // zero when nobody has set it
    const Value* Find(std::string_view name) const;
    const std::vector<Value>& All() const { return all_; }

private:
    Value& At(std::string_view name);
    std::vector<Value> all_;
};

// Where it is drawn among others, and whether with depth.
enum class RenderType { ByShader, Opaque, TransparentCutout, Transparent };

class Material : public ShaderValues {
public:
    // An unknown shader draws plainly and is told once.
    explicit Material(std::string shader) : name(shader), shader_(std::move(shader)) {}
    const std::string& Shader() const { return shader_; }
    void SetShader(std::string shader) { shader_ = std::move(shader); }

    // Shown by what is drawn with it and has no texture of its own.
    SharedTexture MainTexture() const {
        const Value* const main = Find("picture");
        return main ? main->texture : nullptr;
    }
    void SetMainTexture(SharedTexture texture) { Set("picture", std::move(texture)); }

    std::string name;  // as content has written it
    RenderType renderType = RenderType::ByShader;
    int queue = 2000, queueOffset = 0;  // the offset counts among those of one type
    int RenderQueue() const { return queue + queueOffset; }
    bool IsSolid() const;   // drawn with depth
    bool IsClosed() const;  // nobody sees its inside

private:
    std::string shader_;
};

using SharedMaterial = std::shared_ptr<Material>;

// Components that draw with one.
struct IDrawsWithMaterial {
    virtual ~IDrawsWithMaterial() = default;
    virtual SharedMaterial& UsedMaterial() = 0;
    // What is set here others don't show, whoever shares the material: it is copied at the first
    // call, and again when somebody has put another one in its place.
    Material& OwnMaterial();

private:
    std::weak_ptr<Material> own_;
};

// In documents a material is the name of its shader. Copies of a template share it. One of an
// archive may get its shader later.
std::string ToText(const SharedMaterial& material);
bool FromText(std::string_view shader, SharedMaterial& material);
void CopyMember(const SharedMaterial& from, SharedMaterial& to, MemberList&);

// What all shaders can read; a material's own value of the same name comes first.
extern ShaderValues globalShaderValues;

enum class ShaderKind {
    Blended,  // covers what is behind by its alpha
    Solid,    // for meshes: drawn with depth, before all that blends
    Closed,   // the same, but nobody sees its inside: from outside, corners run clockwise
    Darkest   // of each channel the smaller one stays: its own, or what is there
};

// The code holds "vec4 Shade(vec4 c)" and the declarations of its values. It is given the texture's
// colour times the tint, both multiplied by alpha, and may read "picture", "uv", "tint" and, of
// meshes, "normal". "Picture" and "Solid" are there from the start; they change nothing.
// "HalfPlane" shows of any texture what lies on one side of a straight line: "line" is x, y, z, and
// x·u + y·v + z isn't negative there, with u and v from 0 to 1 from its upper left corner.
//
// What is the same between three points costs less when it's worked out there: the second code
// holds "void ShadePoint()". It may read "place", "texel", "colour", "onScreen" and "eye" (where
// the camera is, like the place in the mesh's coordinates), change "tint" and "uv", and add outputs
// of its own.
void AddShader(std::string name, std::string code, ShaderKind kind = ShaderKind::Blended,
               std::string pointCode = {});
bool HasShader(std::string_view name);
ShaderKind KindOfShader(std::string_view name);  // blended when nobody knows it
