// Gives materials out of archives the shaders that they were made for.
#pragma once
#include <string>

class Node;
enum class ShaderKind;

struct IBundledShaderMaterialPatcher {
    virtual ~IBundledShaderMaterialPatcher() = default;
    virtual void AddShader(std::string name, std::string code, ShaderKind kind) = 0;
    // Of the node and all below it, also of a whole scene. None is none.
    virtual void PatchMaterials(Node* root) = 0;
};
