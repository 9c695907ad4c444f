/*
 * Raises the progression of the effect on each update, up to the length of the text plus the fade
 * size. The last letter needs that extra distance to become opaque: 20 letters with a fade of 5
 * end at 25. Effect and length are looked up on each call, so the text may change in between.
 */
#include "TypeWriterEffectRunner.h"

#include "ITypeWriterEffect.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/text/utf8.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <stdexcept>

void TypeWriterEffectRunner::Members(MemberList& m) {
    m("charactersPerSecond", charactersPerSecond);
    m("restartOnEnable", restartOnEnable);
}

// Each public action and query relies on this, so they all throw if the node has no effect.
ITypeWriterEffect& TypeWriterEffectRunner::Effect() const {
    if (ITypeWriterEffect* const effect = Owner().Find<ITypeWriterEffect>()) return *effect;
    throw std::logic_error("\"" + Owner().Path() +
                           "\" has a TypeWriterEffectRunner, but no typewriter effect");
}

int TypeWriterEffectRunner::TextLength() const {
    const Text* const text = Owner().Find<Text>();
    if (!text) return 0;
    int length = 0;
    // TakeLetter shortens `left` from the front. Counts letters, not bytes, to match the units of
    // the progression.
    for (std::string_view left = text->Get(); !left.empty(); ++length) TakeLetter(left);
    return length;
}

void TypeWriterEffectRunner::OnEnabled() {
    if (restartOnEnable) Restart();
}

void TypeWriterEffectRunner::OnUpdate() {
    ITypeWriterEffect& effect = Effect();
    // The limit also pulls the progression back if the text has become shorter.
    effect.SetProgression(std::min(effect.Progression() + charactersPerSecond * frameClock.step,
                                   float(TextLength() + effect.FadeSize())));
}

void TypeWriterEffectRunner::Restart() { Effect().SetProgression(0); }

void TypeWriterEffectRunner::Finish() {
    ITypeWriterEffect& effect = Effect();
    effect.SetProgression(float(TextLength() + effect.FadeSize()));
}

// Can be true while IsRunning() is too: with 20 letters and a fade of 5, both hold from 20 until
// just before 25. An empty text is done at once.
bool TypeWriterEffectRunner::IsDone() const {
    return Effect().Progression() >= float(TextLength());
}

bool TypeWriterEffectRunner::IsRunning() const {
    const ITypeWriterEffect& effect = Effect();
    // The small margin keeps rounding errors from making a finished effect look as if it still
    // ran.
    return effect.Progression() < float(TextLength() + effect.FadeSize()) - 0.001f;
}
