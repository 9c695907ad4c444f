// Shows whole letters one after another, without any fading.
#pragma once
#include "ITypeWriterEffect.h"
#include "engine/node/component.h"

class GlyphkitTypeWriterEffect : public Component, public ITypeWriterEffect {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { Apply(); }
    void OnUpdate() override { Apply(); }

    float Progression() const override { return progression_; }
    void SetProgression(float progression) override;
    int FadeSize() const override { return fadeSize_; }
    void SetFadeSize(int letters) override { fadeSize_ = letters; }

private:
    void Apply();

    float progression_ = 0;
    int fadeSize_ = 0;  // only makes the runner take longer
};
