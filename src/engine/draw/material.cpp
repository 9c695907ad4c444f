#include "material.h"

#include "engine/files/archive.h"

#include <algorithm>

ShaderValues globalShaderValues;

ShaderValues::Value& ShaderValues::FindOrAdd(std::string_view name) {
    const auto known = std::ranges::find(all_, name, &Value::name);
    return known != all_.end() ? *known : all_.emplace_back(std::string(name));
}

void ShaderValues::Remove(std::string_view name) {
    std::erase_if(all_, [name](const Value& value) { return value.name == name; });
}

ShaderValue ShaderValues::Get(std::string_view name) const {
    const Value* const known = Find(name);
    return known ? known->value : ShaderValue{};
}

const ShaderValues::Value* ShaderValues::Find(std::string_view name) const {
    const auto known = std::ranges::find(all_, name, &Value::name);
    return known != all_.end() ? &*known : nullptr;
}

bool Material::IsSolid() const {
    if (renderType != RenderType::ByShader) return renderType != RenderType::Transparent;
    const ShaderKind kind = KindOfShader(shader_);
    return kind == ShaderKind::Solid || kind == ShaderKind::Closed;
}

bool Material::IsClosed() const { return KindOfShader(shader_) == ShaderKind::Closed; }

Material& IDrawsWithMaterial::OwnMaterial() {
    SharedMaterial& used = UsedMaterial();
    if (!used || used != own_.lock()) {
        used = used ? std::make_shared<Material>(*used) : std::make_shared<Material>("Solid");
        own_ = used;
    }
    return *used;
}

std::string ToText(const SharedMaterial& material) {
    return material ? material->Shader() : std::string();
}

bool FromText(std::string_view shader, SharedMaterial& material) {
    material = shader.empty() ? nullptr : std::make_shared<Material>(std::string(shader));
    return shader.empty() || HasShader(shader) || ArchiveReadScope::IsReading();
}

void CopyMember(const SharedMaterial& from, SharedMaterial& to, MemberList&) { to = from; }
