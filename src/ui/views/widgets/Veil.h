// Put this on a dialog, next to the picture that dims the game. If several dialogs are open, only
// the top one dims, and only its panel is visible. Several veils on top of each other would be
// almost black, and parts of other panels would stick out behind the top one. Screens can also have
// a veil, to hide a ribbon or a label that would stick out behind dialogs.
#pragma once
#include "engine/node/component.h"

class Camera;
class CanvasGroup;

class Veil : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

protected:
    virtual const Camera* GetCamera() const;
    virtual float Visibility() const;  // how visible the veil is, from 0 to 1
    virtual void Show(float alpha);

    float fullAlpha_ = 1;  // its alpha if no other veil is in front

private:
    std::pair<int, int> CameraOrder() const;

    Ref<CanvasGroup> panel_;  // may be null
    // In the order in which they were enabled. If several have the same camera, later ones are in
    // front.
    static inline std::vector<Veil*> activeVeils_;
};
