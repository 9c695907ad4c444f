// Adds rows to a list and removes them, and shows packages with different icons.
#pragma once
#include "engine/node/template_path.h"

class GameItemRewardInstantiator;

class ListsSample : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override { ShowNextPackage(); }

private:
    void ShowNextPackage();

    Ref<Node> rows_;
    TemplatePath row_;
    Ref<GameItemRewardInstantiator> rewards_;
    int package_ = 0;
};
