#include "DialogLines.h"
#include "DialogView.h"
#include "TextBackground.h"
#include "engine/node/component_classes.h"
#include "story/actions/ActionRegistration.h"
#include "story/characters/model/ICharactersController.h"
#include "ui/views/stack/IViewStack.h"

void RegisterDialog(Container& c) {
    constexpr auto name = "DialogSystemBuilder";
    c.Add<DialogSystem, IViewStack, ICharactersController>(name);
    c.Provides(name, &DialogSystem::events);
    c.Provides(name, &DialogSystem::services);
}

void RegisterDialogClasses() {
    AddSceneAction<DialogActionLogic, DialogServices>("dialog");
    RegisterComponent<DialogNameTag>("DialogNameTag");
    RegisterComponent<DialogView>("DialogView");
    RegisterComponent<MeshPivotAligner>("MeshPivotAligner");
    RegisterComponent<TextBackground>("TextBackground");
    RegisterComponent<TextBackgroundCalculator>("TextBackgroundCalculator");
}
