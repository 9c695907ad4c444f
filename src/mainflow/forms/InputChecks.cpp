#include "InputChecks.h"

#include "GenericInputField.h"
#include "engine/canvas/input_field.h"
#include "engine/node/node.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "ui/languages/L.h"

GenericInputField& GenericInputFieldAccessorBase::Field() const {
    return *Owner().Find<GenericInputField>();
}

std::string GenericInputFieldAccessorBase::Input() const {
    return std::string(TrimBlanks(Field().Text()));
}

// ---------------------------------------------------------------- checks
bool GenericInputDefaultOrEmptyValidator::IsValid() const {
    const std::string input = Input();
    return !input.empty() && input != Field().DefaultValue();
}

std::string GenericInputDefaultOrEmptyValidator::GetErrorMessage() const {
    return Field().DefaultValue() + L::Get(" cannot be empty");
}

bool GenericInputEmailValidator::IsValid() const {
    const std::string input = Input();
    return input.contains('@') && input.contains('.');
}

std::string GenericInputEmailValidator::GetErrorMessage() const {
    return "'" + Input() + "' " + L::Get("Is not a valid email address");
}

// ---------------------------------------------------------------- cleaning
void GenericInputEmojiSanitizer::Sanitize() {
    if (Field().GetInputField().IsTyping()) return;
    const std::string kept(TrimBlanks(StripEmojis(Field().Text())));
    if (kept != Field().Text()) Field().SetText(kept);
}
