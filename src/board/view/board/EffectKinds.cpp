#include "EffectKinds.h"

#include "board/attacks/Health.h"
#include "engine/motion/particles.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/random/noise.h"

#include <typeinfo>

// ---------------------------------------------------------------- colours
void BoardColorableParticles::ColorInfo::Members(MemberList& m) {
    m("matchColors", matchColors);
    m("color", color);
}

void BoardColorableParticles::Members(MemberList& m) {
    BoardEffect::Members(m);
    m("coloredParticles", coloredParticles_);
    m("colors", colors_);
}

std::optional<Colour> BoardColorableParticles::FindColor(MatchColors colours) const {
    const auto known = std::ranges::find(colors_, colours, &ColorInfo::matchColors);
    return known == colors_.end() ? Colour() : known->color;
}

void BoardColorableParticles::SetColor(Colour colour) {
    tint = colour;
    for (const Ref<Particles>& particles : coloredParticles_)
        if (particles) particles->tint = colour;
}

// ---------------------------------------------------------------- figures
Routine SkeldaEffect::AnimationLogic(EffectParameters parameters) {
    const std::string animation = ChooseAnimation(parameters);
    if (animation.empty() || !skelda_) co_return;
    const auto playing =
        SkeldaExtensions::PlayAnimation(*skelda_, 0, animation, Loop::No, ForceUpdate::Yes);
    while (!playing->IsOver()) co_yield NextStep;
}

void BoardSkeldaEffect::Members(MemberList& m) {
    SkeldaEffect::Members(m);
    m("animName", animName_);
}

void BoardSkeldaHitEffect::Members(MemberList& m) {
    SkeldaEffect::Members(m);
    m("hitPointAnims", hitPointAnims_);
}

std::string BoardSkeldaHitEffect::ChooseAnimation(const EffectParameters& parameters) const {
    const std::string* name = nullptr;
    for (const std::any& parameter : parameters)
        if (const auto* const state = std::any_cast<const RuntimeState*>(&parameter);
            state && *state && typeid(**state) == typeid(HealthState))
            name =
                FindAnimName(hitPointAnims_, static_cast<const HealthState&>(**state).HitPoints());
    return name ? *name : "";
}

void BoardSkeldaRandomEffect::AnimNameWithRandomWeight::Members(MemberList& m) {
    m("weight", weight);
    m("animName", animName);
}

void BoardSkeldaRandomEffect::Members(MemberList& m) {
    SkeldaEffect::Members(m);
    m("randomAnims", randomAnims_);
}

std::string BoardSkeldaRandomEffect::ChooseAnimation(const EffectParameters&) const {
    float total = 0, sum = 0;
    for (const auto& one : randomAnims_) total += one.weight;
    static NoiseRNG random;  // not the board's, so that effects don't change the game
    const float drawn = random.RangeFloat(0, total);
    for (const auto& one : randomAnims_)
        if (drawn <= (sum += one.weight)) return one.animName;
    return "";
}
