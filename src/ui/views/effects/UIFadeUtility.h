// Fades graphics and groups over time. A fade simply ends if its target is destroyed. If two fades
// have the same target, the one that is stepped last wins.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

class CanvasGroup;
class Graphic;

namespace UIFadeUtility {
// The curve is read from 0 to 1 over the duration. Without a curve, the fade is linear.
Routine FadeAlpha(Ref<Graphic> graphic, float startAlpha, float endAlpha, float duration,
                  Curve curve = {});
// Ends at endAlpha, whatever the curve's last value is.
Routine FadeCanvasGroup(Ref<CanvasGroup> group, float startAlpha, float endAlpha, float duration,
                        Curve curve = {});
void SetAlpha(Graphic& graphic, float alpha);
}  // namespace UIFadeUtility
