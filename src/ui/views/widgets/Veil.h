// Put this on a dialog, next to the picture that dims the game. If several dialogs are open, only
// the top one dims, and only its panel is visible. Several veils on top of each other would be
// almost black, and parts of other panels would stick out behind the top one. Screens can also have
// a veil, to hide a ribbon or a label that would stick out behind dialogs.
#pragma once
#include "engine/node/component.h"

class CanvasGroup;

class Veil : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

protected:
    virtual float Visibility() const;  // how visible the veil is, from 0 to 1
    virtual void Show(float alpha);

    float fullAlpha_ = 1;  // its alpha if no other veil is in front

private:
    int CameraOrder() const;

    Ref<CanvasGroup> panel_;  // may be null
    // In the order in which they were enabled, normally from back to front.
    static inline std::vector<Veil*> activeVeils_;
};
