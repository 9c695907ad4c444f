// Letters appear one after another: each fades in while it shrinks to its normal size.
#pragma once
#include "ITypeWriterEffect.h"
#include "engine/canvas/graphic.h"

class TypeWriterEffect : public Component, public IMeshModifier, public ITypeWriterEffect {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    float Progression() const override { return progression_; }
    void SetProgression(float progression) override { progression_ = progression; }
    int FadeSize() const override { return fadeSize_; }
    void SetFadeSize(int letters) override { fadeSize_ = letters; }

    float scaleEffectAmount = 2;  // how far the corners of a new letter are pushed out

private:
    float progression_ = 0;
    int fadeSize_ = 5;
};
