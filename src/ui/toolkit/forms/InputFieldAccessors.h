// What stands beside a UIInputField and looks after its text. A field may have several of them.
#pragma once
#include "engine/node/component.h"
#include "ui/toolkit/IInputValidator.h"

class UIInputField;

class InputFieldAccessorBase : public Component {
public:
    UIInputField& Field() const;
    std::string Input() const;  // without blanks around it
    void SetInput(std::string_view text) const;
};

struct InputSanitizer : InputFieldAccessorBase {
    virtual void Sanitize() {}
};

struct InputEmojiSanitizer : InputSanitizer {
    void Sanitize() override;
};

struct InputValidator : InputFieldAccessorBase, IInputValidator {
    bool IsValid() const override { return true; }
    std::string GetErrorMessage() const override { return ""; }
};

struct InputEmailValidator : InputValidator {
    bool IsValid() const override;
    std::string GetErrorMessage() const override;
};

struct InputDefaultOrEmptyValidator : InputValidator {
    bool IsValid() const override;
    std::string GetErrorMessage() const override;
};
