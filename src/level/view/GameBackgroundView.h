// The view behind the levels, with the background for their kind.
#pragma once
#include "IGameViewContent.h"
#include "ui/views/stack/GenericView.h"

class GameBackgroundView : public GenericView {
public:
    void Members(MemberList& m) override;
    bool AwaitsAnswer() const override { return false; }

    void AddBackgroundContent(IGameViewBackgroundContent& content);
    // Without content, there is nothing to keep for the next level.
    bool RequiresFullReset() const { return !content_ || content_->RequiresFullReset(); }
    Routine WaitUntilLoaded();
    Routine AnimateOut();

private:
    Ref<Node> root_;
    Ref<IGameViewBackgroundContent> content_;
};
