#include "LoadingBackground.h"

#include "engine/host/shown_template.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

LoadingBackground::LoadingBackground(const IViewStack& viewStack, IViewStackEvents& events) {
    Node* const ground = ShowTemplate("BootFlow/Ground");
    if (!ground) return;
    scene_ = ground->Scene();
    stackChanged_ = events.StackChanged.Connect([this, &viewStack](IViewStack&) {
        if (scene_) scene_->SetActive(viewStack.Count() == 0);
    });
}
