// Checks the text in an input field.
#pragma once
#include <string>

struct IInputValidator {
    virtual ~IInputValidator() = default;
    virtual bool IsValid() const = 0;
    virtual std::string GetErrorMessage() const = 0;  // returned even if the text is valid
};
