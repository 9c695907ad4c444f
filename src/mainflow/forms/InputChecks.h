// What stands beside a GenericInputField and looks after its text. A field may have several of
// them; they act in the order in which its node has them.
#pragma once
#include "engine/node/component.h"
#include "ui/toolkit/IInputValidator.h"

class GenericInputField;

class GenericInputFieldAccessorBase : public Component {
protected:
    GenericInputField& Field() const;
    std::string Input() const;  // without blanks around it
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

// Takes the blanks around the text, too, so it leaves alone what is being typed: another word may
// follow.
class GenericInputEmojiSanitizer : public GenericInputFieldAccessorBase,
                                   public IGenericInputSanitizer {
public:
    void Sanitize() override;
};
