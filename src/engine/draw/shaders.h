// Programs for the graphics card. Each is compiled when something is first drawn with it.
#pragma once
#include "material.h"

#include <compare>
#include <map>
#include <string>
#include <utility>
#include <vector>

// Effects that are applied to a pixel after its shader.
struct PixelEffects {
    bool mask = false, fog = false, light = false;
    auto operator<=>(const PixelEffects&) const = default;
};

class ShaderProgram {
public:
    ShaderProgram(const std::string& name, const std::string& code, const std::string& pointCode,
                  PixelEffects under);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;

    void Use() const;
    int FindLocation(const char* value) const;
    // Sets each value from the material, otherwise from globalShaderValues, otherwise to zero.
    void SetValues(const Material* material) const;

private:
    // A value that the code of this shader reads.
    struct Input {
        std::string name;
        int location;
        unsigned type;
    };

    void FindInputs();

    unsigned id_ = 0;
    std::vector<Input> inputs_;
};

// True if any shader compiled so far reads this value. If not, changing it has no visible effect.
bool IsReadByShaders(std::string_view value);

class Shaders {
public:
    const ShaderProgram& Find(const std::string& name, PixelEffects under);

private:
    std::map<std::pair<std::string, PixelEffects>, ShaderProgram> programs_;
};
