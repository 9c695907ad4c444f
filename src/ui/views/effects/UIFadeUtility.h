// Fades graphics and groups over time. A fade ends quietly with its target; two on one target both
// write, and the one that is stepped last is seen.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

class CanvasGroup;
class Graphic;

namespace UIFadeUtility {
// The curve goes over the part of the duration that has passed; without one the fade is even.
Routine FadeAlpha(Ref<Graphic> graphic, float startAlpha, float endAlpha, float duration,
                  Curve curve = {});
// Ends at endAlpha, wherever the curve ends.
Routine FadeCanvasGroup(Ref<CanvasGroup> group, float startAlpha, float endAlpha, float duration,
                        Curve curve = {});
void SetAlpha(Graphic& graphic, float alpha);
}  // namespace UIFadeUtility
