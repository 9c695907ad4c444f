// Effects for templates that need more than pictures and particles which all look the same: some
// have colours of their own, others are figures that play one animation.
#pragma once
#include "AnimNameAtHitPoint.h"
#include "BoardEffect.h"
#include "engine/motion/figure.h"

class Particles;

// Says itself how it shines for which colours. Of several colours only exactly these count; what it
// doesn't know is white, also for pieces without a colour.
class BoardColorableParticles : public BoardEffect {
public:
    void Members(MemberList& m) override;

protected:
    std::optional<Colour> FindColor(MatchColors colours) const override;
    void SetColor(Colour colour) override;

private:
    struct ColorInfo {
        MatchColors matchColors{};
        Colour color;
        void Members(MemberList& m);
    };
    std::vector<Ref<Particles>> coloredParticles_;
    std::vector<ColorInfo> colors_;
};

// A figure that plays one animation, and lasts as long. Without a name it ends at once.
class SkeldaEffect : public BoardEffect {
public:
    void Members(MemberList& m) override { m("skelda", skelda_); }

protected:
    Routine AnimationLogic(EffectParameters parameters) override;
    virtual std::string ChooseAnimation(const EffectParameters& parameters) const = 0;

private:
    Ref<Figure> skelda_;
};

class BoardSkeldaEffect : public SkeldaEffect {
public:
    void Members(MemberList& m) override;

private:
    std::string ChooseAnimation(const EffectParameters&) const override { return animName_; }

    std::string animName_;
};

// By the hits left that the last HealthState among its parameters tells.
class BoardSkeldaHitEffect : public SkeldaEffect {
public:
    void Members(MemberList& m) override;

private:
    std::string ChooseAnimation(const EffectParameters& parameters) const override;

    std::vector<AnimNameAtHitPoint> hitPointAnims_;
};

class BoardSkeldaRandomEffect : public SkeldaEffect {
public:
    void Members(MemberList& m) override;

private:
    std::string ChooseAnimation(const EffectParameters& parameters) const override;

    struct AnimNameWithRandomWeight {
        float weight = 1;
        std::string animName;
        void Members(MemberList& m);
    };
    std::vector<AnimNameWithRandomWeight> randomAnims_;
};
