// Shows a text letter by letter. A TypeWriterEffectRunner advances it.
#pragma once

struct ITypeWriterEffect {
    virtual ~ITypeWriterEffect() = default;
    virtual float Progression() const = 0;  // number of letters shown; may be a fraction
    virtual void SetProgression(float progression) = 0;
    virtual int FadeSize() const = 0;  // how many letters are appearing at the same time
    virtual void SetFadeSize(int letters) = 0;
};
