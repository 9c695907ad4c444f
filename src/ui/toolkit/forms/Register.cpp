#include "InputFieldAccessors.h"
#include "InputFieldsForm.h"
#include "UIInputField.h"
#include "engine/node/component_classes.h"

void RegisterToolkitForms() {
    RegisterComponent<UIInputField>("UIInputField");
    RegisterComponent<InputFieldsForm>("InputFieldsForm");
    RegisterComponent<KeyboardHandler>("KeyboardHandler");
    RegisterComponent<InputEmojiSanitizer>("InputEmojiSanitizer");
    RegisterComponent<InputEmailValidator>("InputEmailValidator");
    RegisterComponent<InputDefaultOrEmptyValidator>("InputDefaultOrEmptyValidator");
}
