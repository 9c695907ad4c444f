// The view before a dream. The player can play the dream, skip it, or leave it for later. Each
// dream has its own view.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct ILevelCompletedRewards;

class VideoMatchLevelPregameView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("PlayClickRegistered", [this] { PlayLevel.Raise(); });
        a("SkipClickRegistered", [this] { SkipLevel.Raise(); });
        a("ExitClickRegistered", [this] { Exit.Raise(); });
    }
    virtual void Initialize(const std::string& id, const ILevelCompletedRewards& levelRewards) = 0;
    virtual Routine AnimateIn() { co_return; }
    virtual Routine AnimateOut() { co_return; }

    Event<> PlayLevel, SkipLevel, Exit;
};
