#include "BackgroundTint.h"
#include "ScaleUpChildrenWithDelay.h"
#include "StoryImages.h"
#include "StoryView.h"
#include "StoryViews.h"
#include "TemporaryLoadoutButton.h"
#include "cloud/assets/IPrefabLoader.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/console/commands.h"
#include "story/actions/ActionRegistration.h"
#include "story/rendering/textures/ITextureLoader.h"
#include "ui/views/stack/IViewStack.h"

void RegisterStoryPresentation(Container& c) {
    c.AddClass<StoryImageController>("LumoraStoryImagesSystemBuilder").As<IStoryImageController>();
    c.AddClass<StoryImageActionConsoleCommands, Commands>("StoryImageActionConsoleCommands");
    c.AddClass<StoryViewFlowFactory, IViewStack, IPrefabLoaderFactory>(
         "LumoraStoryViewsSystemBuilder")
        .As<StoryViewFlowFactory>();
}

void RegisterStoryPresentationClasses() {
    RegisterComponent<StoryView>("StoryView");
    RegisterComponent<TimedStoryView>("TimedStoryView");
    AddSceneAction<ShowStoryViewLogic, StoryViewFlowFactory>("ShowStoryViewActionData");
    AddPackedFiles("StoryViews/");

    RegisterComponent<StoryImage>("StoryImage");
    AddSceneAction<SetStoryImageActionLogic, ITextureLoader, IStoryImageController>(
        "SetStoryImageActionData");

    AddSceneAction<BackgroundTintActionLogic>("BackgroundTintActionData");
    RegisterComponent<ScaleUpChildrenWithDelay>("ScaleUpChildrenWithDelay");
    RegisterComponent<TemporaryLoadoutButton>("TemporaryLoadoutButton");
}
