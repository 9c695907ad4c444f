// A form with several text fields, each with an id.
#pragma once
#include <map>
#include <string>
#include <string_view>

struct IInputFieldsForm {
    using Values = std::map<std::string, std::string>;

    virtual ~IInputFieldsForm() = default;
    virtual void SetFieldValues(const Values& fieldsAndValues) = 0;  // other fields keep their text
    // Both clean up the typed text first.
    virtual bool IsInputValid() = 0;
    virtual bool IsInputValid(std::string_view id) = 0;
    virtual std::string GetErrorMessage() const = 0;  // one line for each problem
    virtual Values GetValues() const = 0;
};
