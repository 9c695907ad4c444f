#include "InputFieldAccessors.h"

#include "UIInputField.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "ui/languages/L.h"

UIInputField& InputFieldAccessorBase::Field() const { return *Owner().Find<UIInputField>(); }
std::string InputFieldAccessorBase::Input() const {
    return std::string(TrimBlanks(Field().Text()));
}
void InputFieldAccessorBase::SetInput(std::string_view text) const { Field().SetText(text); }

void InputEmojiSanitizer::Sanitize() {
    const std::string kept(TrimBlanks(StripEmojis(Field().Text())));
    if (kept != Field().Text()) SetInput(kept);
}

bool InputEmailValidator::IsValid() const {
    const std::string input = Input();
    return input.contains('@') && input.contains('.');
}

std::string InputEmailValidator::GetErrorMessage() const {
    return "'" + Input() + "' " + L::Get("Is not a valid email address");
}

bool InputDefaultOrEmptyValidator::IsValid() const {
    const std::string input = Input();
    return !input.empty() && input != Field().DefaultValue();
}

std::string InputDefaultOrEmptyValidator::GetErrorMessage() const {
    return Field().DefaultValue() + L::Get(" cannot be empty");
}
