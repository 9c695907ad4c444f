// On a dialog, beside the picture that dims what lies behind: it dims only as far as no dialog in
// front of it does. Several veils over each other would be black.
#pragma once
#include "engine/node/component.h"

class Veil : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

protected:
    virtual float Covers() const;  // how much of it is there, from 0 to 1
    virtual void Show(float alpha);

    float full_ = 1;  // its alpha with nothing in front

private:
    static inline std::vector<Veil*> inOrder_;  // those that are seen, from behind
};
