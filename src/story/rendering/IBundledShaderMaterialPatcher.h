// Gives materials from archives the shaders that they were made for.
#pragma once
#include <string>

class Node;
enum class ShaderKind;

struct IBundledShaderMaterialPatcher {
    virtual ~IBundledShaderMaterialPatcher() = default;
    virtual void AddShader(std::string name, std::string code, ShaderKind kind) = 0;
    // Patches all materials of a node and everything below it. Ignores null.
    virtual void PatchMaterials(Node* root) = 0;
};
