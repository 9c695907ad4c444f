// Components that clean up or check the text of the UIInputField on their node. A field may have
// several.
#pragma once
#include "engine/node/component.h"
#include "ui/toolkit/IInputValidator.h"

class UIInputField;

class InputFieldAccessorBase : public Component {
public:
    UIInputField& Field() const;
    std::string Input() const;  // without spaces around it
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
