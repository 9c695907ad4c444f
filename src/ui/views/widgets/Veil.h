// Put this on a dialog, next to the picture that dims the game. If several dialogs are open, only
// the top one dims; several veils on top of each other would be almost black.
#pragma once
#include "engine/node/component.h"

class Veil : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

protected:
    virtual float Visibility() const;  // how visible the veil is, from 0 to 1
    virtual void Show(float alpha);

    float fullAlpha_ = 1;  // its alpha if no other veil is in front

private:
    // In the order in which they were enabled, normally from back to front.
    static inline std::vector<Veil*> activeVeils_;
};
