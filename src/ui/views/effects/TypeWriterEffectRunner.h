// Advances the typewriter effect on the same node until the whole text is visible.
#pragma once
#include "engine/node/component.h"

struct ITypeWriterEffect;

class TypeWriterEffectRunner : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void Restart();
    void Finish();           // makes the whole text visible
    bool IsDone() const;     // the last letter has begun to appear
    bool IsRunning() const;  // true as long as the effect advances

    float charactersPerSecond = 30;
    bool restartOnEnable = true;

private:
    ITypeWriterEffect& Effect() const;
    int TextLength() const;  // including markup and spaces
};
