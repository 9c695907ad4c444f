#include "ConversationView.h"
#include "engine/node/component_classes.h"

void RegisterSupportScreenClasses() {
    RegisterComponent<support::ConversationView>("ConversationView");
    RegisterComponent<support::GreetingMessageRenderer>("GreetingMessageRenderer");
    RegisterComponent<support::MessageRenderer>("MessageRenderer");
    RegisterComponent<support::Toggle>("TranslationToggle");
    RegisterComponent<support::MessageAttachmentRenderer>("MessageAttachmentRenderer");
    RegisterComponent<support::ImageMessageRenderer>("ImageMessageRenderer");
    RegisterComponent<support::FileMessageRenderer>("FileMessageRenderer");
    RegisterComponent<support::BackupMessageRenderer>("BackupMessageRenderer");
}
