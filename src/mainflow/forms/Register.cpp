#include "GenericInputFieldsForm.h"
#include "InputChecks.h"
#include "engine/node/component_classes.h"

void RegisterForms() {
    RegisterComponent<GenericInputField>("GenericInputField");
    RegisterComponent<GenericInputFieldsForm>("GenericInputFieldsForm");
    RegisterComponent<GenericInputDefaultOrEmptyValidator>("GenericInputDefaultOrEmptyValidator");
    RegisterComponent<GenericInputEmailValidator>("GenericInputEmailValidator");
    RegisterComponent<GenericInputEmojiSanitizer>("GenericInputEmojiSanitizer");
}
