// Components next to a GenericInputField that clean its text, or check it afterwards. If there are
// several of a kind, they act in the order in which their node has them.
#pragma once
#include "engine/node/component.h"
#include "ui/toolkit/IInputValidator.h"

class GenericInputField;

class GenericInputFieldAccessorBase : public Component {
protected:
    GenericInputField& Field() const;
    std::string Input() const;  // without spaces around it
};

// ---------------------------------------------------------------- checks
class GenericInputDefaultOrEmptyValidator : public GenericInputFieldAccessorBase,
                                            public IInputValidator {
public:
    bool IsValid() const override;
    std::string GetErrorMessage() const override;
};

class GenericInputEmailValidator : public GenericInputFieldAccessorBase, public IInputValidator {
public:
    bool IsValid() const override;
    std::string GetErrorMessage() const override;
};

// ---------------------------------------------------------------- cleaning
struct IGenericInputSanitizer {
    virtual ~IGenericInputSanitizer() = default;
    virtual void Sanitize() = 0;
};

// Also removes spaces around the text. It does nothing while the player is typing, because another
// word may follow.
class GenericInputEmojiSanitizer : public GenericInputFieldAccessorBase,
                                   public IGenericInputSanitizer {
public:
    void Sanitize() override;
};
