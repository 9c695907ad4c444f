// Moves the typewriter beside it on until its text is there.
#pragma once
#include "engine/node/component.h"

struct ITypeWriterEffect;

class TypeWriterEffectRunner : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void Restart();
    bool IsDone() const;     // the last letter has begun to appear
    bool IsRunning() const;  // … and until it is there altogether

    float charactersPerSecond = 30;
    bool restartOnEnable = true;

private:
    ITypeWriterEffect& Effect() const;
    int TextLength() const;  // with marks and blanks
};
