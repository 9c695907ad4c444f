// Several fields in which the player types, each known by its id.
#pragma once
#include <map>
#include <string>
#include <string_view>

struct IInputFieldsForm {
    using Values = std::map<std::string, std::string>;

    virtual ~IInputFieldsForm() = default;
    virtual void SetFieldValues(const Values& fieldsAndValues) = 0;  // others keep their text
    // Both clean up what was typed before they look at it.
    virtual bool IsInputValid() = 0;
    virtual bool IsInputValid(std::string_view id) = 0;
    virtual std::string GetErrorMessage() const = 0;  // a line for each complaint
    virtual Values GetValues() const = 0;
};
