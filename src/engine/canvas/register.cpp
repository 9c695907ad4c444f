#include "register.h"

#include "button.h"
#include "canvas.h"
#include "copies.h"
#include "drop_down.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "groups.h"
#include "image.h"
#include "input_field.h"
#include "look.h"
#include "scroll_view.h"
#include "shader_image.h"
#include "slider.h"
#include "text.h"

void RegisterCanvas() {
    RegisterComponent<Canvas>("Canvas");
    RegisterComponent<CanvasGroup>("Group");
    RegisterComponent<Clip>("Clip");
    RegisterComponent<Mask>("Mask");
    RegisterComponent<Image>("Image");
    RegisterComponent<TextureImage>("TextureImage");
    RegisterComponent<ShaderImage>("ShaderImage");
    RegisterComponent<Text>("Text");
    RegisterComponent<Button>("Button");
    RegisterComponent<Toggle>("Toggle");
    RegisterComponent<Bar>("Bar");
    RegisterComponent<Slider>("Slider");
    RegisterComponent<ScrollView>("ScrollView");
    RegisterComponent<InputField>("InputField");
    RegisterComponent<DropDown>("DropDown");
    RegisterComponent<PointerTrigger>("PointerTrigger");
    RegisterComponent<Copies>("Copies");
    RegisterData<Look>("look");
}
