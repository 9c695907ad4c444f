// Shows the time that is left if there's no goal panel for it.
#pragma once
#include "engine/node/component.h"

class LevelAttemptTimer;
class Text;

class LevelTimer : public Component {
public:
    void Members(MemberList& m) override;
    void InitializeTimerGUI(const LevelAttemptTimer& levelAttemptTimer);  // also makes it visible
    void OnUpdate() override;

private:
    Ref<Text> label_;
    const LevelAttemptTimer* levelAttemptTimer_ = nullptr;
};
