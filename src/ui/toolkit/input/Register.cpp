#include "AnimatedButton.h"
#include "DialogFrame.h"
#include "PressedFace.h"
#include "UICamera.h"
#include "UISetup.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterToolkitInputClasses() {
    RegisterComponent<AnimatedButton>("AnimatedButton");
    RegisterComponent<ButtonWithTitle>("ButtonWithTitle");
    RegisterComponent<DialogFrame>("DialogFrame");
    RegisterComponent<PressedFace>("PressedFace");
    RegisterComponent<UIButton>("UIButton");
    RegisterComponent<UICamera>("UICamera");
    RegisterData<UISetup>(UISetup::path);
}
