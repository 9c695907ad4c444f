/*
 * Makes the text messages known to the rest of the program. RegisterStoryTextMessages puts the
 * controller into the container under its interface. RegisterStoryTextMessageClasses names the
 * components, the table of characters and the scene actions, which ask for that same interface.
 */
#include "StoryTextMessageView.h"
#include "StoryTextMessages.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/actions/ActionRegistration.h"
#include "ui/views/stack/IViewStack.h"

void RegisterStoryTextMessages(Container& c) {
    c.AddClass<StoryTextMessageViewController, IViewStack>("StoryTextMessagesSystem")
        .As<IStoryTextMessageViewController>();
}

void RegisterStoryTextMessageClasses() {
    RegisterComponent<StoryTextMessageUI>("StoryTextMessageUI");
    RegisterComponent<StoryTextMessageView>("StoryTextMessageView");
    RegisterData<StoryTextMessageCharacters>(StoryTextMessageCharacters::path);
    AddSceneAction<StoryTextMessageActionLogic, IStoryTextMessageViewController>(
        "StoryTextMessageA");
    AddSceneAction<CloseStoryTextMessagesActionLogic, IStoryTextMessageViewController>(
        "CloseStoryTextMessages");
}
