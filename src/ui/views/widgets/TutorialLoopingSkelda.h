// Shows an animation of a figure again and again, with pauses in which the figure is hidden.
#pragma once
#include "AnimatedWidget.h"

class Figure;

class TutorialLoopingSkelda : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    Routine RunIteration();
    void Show(bool shown) const;

    Ref<Figure> skelda_;
    std::string animationName_;
    float delayBeforeFirstIteration_ = 0, waitBetweenIterations_ = 0, animationLength_ = 0;
    bool isFirstIteration_ = true;
};
