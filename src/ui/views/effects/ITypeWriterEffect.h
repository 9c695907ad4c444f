// Shows a text letter by letter. TypeWriterEffectRunner moves it on.
#pragma once

struct ITypeWriterEffect {
    virtual ~ITypeWriterEffect() = default;
    virtual float Progression() const = 0;  // letters that are shown; there may be half ones
    virtual void SetProgression(float progression) = 0;
    virtual int FadeSize() const = 0;  // how many letters are on their way at the same time
    virtual void SetFadeSize(int letters) = 0;
};
