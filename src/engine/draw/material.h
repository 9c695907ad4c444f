// How something is drawn: the name of a shader, and the values that it reads, also by name.
// Everything that shares a material shares its values; a copy has its own.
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

// Values and textures by name. There are only a few, so a plain list is fastest.
class ShaderValues {
public:
    struct Value {
        std::string name;
        ShaderValue value;
        SharedTexture texture;  // null for numbers
    };

    void Set(std::string_view name, ShaderValue value) { FindOrAdd(name).value = value; }
    void Set(std::string_view name, SharedTexture texture) {
        FindOrAdd(name).texture = std::move(texture);
    }
    void Remove(std::string_view name);
    ShaderValue Get(std::string_view name) const;  // zero if it isn't set
    const Value* Find(std::string_view name) const;
    const std::vector<Value>& All() const { return all_; }

private:
    Value& FindOrAdd(std::string_view name);
    std::vector<Value> all_;
};

// Decides when something is drawn, and whether it's written to the depth buffer.
enum class RenderType { ByShader, Opaque, TransparentCutout, Transparent };

class Material : public ShaderValues {
public:
    // An unknown shader is logged and replaced by "Picture".
    explicit Material(std::string shader) : name(shader), shader_(std::move(shader)) {}
    const std::string& Shader() const { return shader_; }
    void SetShader(std::string shader) { shader_ = std::move(shader); }

    // The texture for meshes that are drawn with this material and have none of their own.
    SharedTexture MainTexture() const {
        const Value* const main = Find("picture");
        return main ? main->texture : nullptr;
    }
    void SetMainTexture(SharedTexture texture) { Set("picture", std::move(texture)); }

    std::string name;  // the name that it was created with, unless code sets another one
    RenderType renderType = RenderType::ByShader;
    int queue = 2000, queueOffset = 0;  // the offset changes the order of sprites and meshes
    int RenderQueue() const { return queue + queueOffset; }
    bool IsSolid() const;   // written to the depth buffer
    bool IsClosed() const;  // its inside is never visible

private:
    std::string shader_;
};

using SharedMaterial = std::shared_ptr<Material>;

// For components that draw with a material.
struct IDrawsWithMaterial {
    virtual ~IDrawsWithMaterial() = default;
    virtual SharedMaterial& UsedMaterial() = 0;
    // A copy of the material that no other component uses, so that values can be changed for this
    // one alone. It's made at the first call, and again if the material has been replaced since.
    // Without a material, it's a new one with the shader "Solid".
    Material& OwnMaterial();

private:
    std::weak_ptr<Material> own_;
};

// Documents refer to a material by name, usually that of its shader. Copies of a template share the
// material. In an archive, any name is accepted: the shader may be added later, and a
// ShaderUsageInfo can assign a shader with another name.
std::string ToText(const SharedMaterial& material);
bool FromText(std::string_view shader, SharedMaterial& material);
void CopyMember(const SharedMaterial& from, SharedMaterial& to, MemberList&);

// Values that all shaders can read. If a material has a value of the same name, that wins.
extern ShaderValues globalShaderValues;

enum class ShaderKind {
    Blended,  // covers what is behind it, depending on its alpha
    Solid,    // for meshes: written to the depth buffer, and drawn before everything that blends
    Closed,   // solid, but its inside is never visible; seen from outside, triangles run clockwise
    Darkest   // keeps the darker of the old and new value in each channel
};

// Adds a shader. The code defines "vec4 Shade(vec4 c)" and declares the values that it reads. c is
// the texture's colour times the tint, both premultiplied. The code may also read "picture", "uv",
// "tint" and, for meshes, "normal".
//
// "Picture" and "Solid" always exist; they change nothing. "HalfPlane" shows the part of a texture
// on one side of a straight line: its value "line" is x, y, z, and the part is where x·u + y·v + z
// isn't negative, with u and v from 0 to 1 from the upper left corner.
//
// pointCode runs once for each vertex rather than each pixel, which is cheaper. It defines "void
// ShadePoint()", which may read "place", "texel", "colour", "onScreen" and "eye" (where the camera
// is; like "place", in the mesh's coordinates), change "tint" and "uv", and add outputs of its own.
void AddShader(std::string name, std::string code, ShaderKind kind = ShaderKind::Blended,
               std::string pointCode = {});
bool HasShader(std::string_view name);
ShaderKind KindOfShader(std::string_view name);  // Blended if it's unknown
