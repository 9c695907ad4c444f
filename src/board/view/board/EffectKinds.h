// More kinds of effects: some have a list of colours, others are figures that play an animation.
#pragma once
#include "AnimNameAtHitPoint.h"
#include "BoardEffect.h"
#include "engine/motion/figure.h"

class Particles;

// Has its own list of colours. Several colours need an entry for exactly this combination. Colours
// without an entry are white.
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

// A figure that plays one animation and ends with it. Without an animation name, it ends at once.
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

// Chooses the animation by the hit points in the last HealthState among its parameters.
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
