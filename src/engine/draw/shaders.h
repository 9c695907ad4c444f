// Programs of the graphics processor, made when something is first drawn with them.
#pragma once
#include "material.h"

#include <compare>
#include <map>
#include <string>
#include <utility>
#include <vector>

// What is done to a pixel after its shader.
struct DrawnUnder {
    bool mask = false, fog = false, light = false;
    auto operator<=>(const DrawnUnder&) const = default;
};

class ShaderProgram {
public:
    ShaderProgram(const std::string& name, const std::string& code, const std::string& pointCode,
                  DrawnUnder under);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;

    void Use() const;
    int PlaceOf(const char* value) const;
    // The material's values, else those for all shaders, else zero.
    void SetValues(const Material* material) const;

private:
    // A value that the shader's own code reads.
    struct Input {
        std::string name;
        int place;
        unsigned type;
    };

    void FindInputs();

    unsigned id_ = 0;
    std::vector<Input> inputs_;
};

// Whether any program so far does: others may change without anybody seeing it.
bool IsReadByShaders(std::string_view value);

class Shaders {
public:
    const ShaderProgram& Find(const std::string& name, DrawnUnder under);

private:
    std::map<std::pair<std::string, DrawnUnder>, ShaderProgram> programs_;
};
