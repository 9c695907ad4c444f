/*
 * Registers nine component classes with the engine in one call, each under a string that spells
 * its class name. The string is separate from the type, so the compiler doesn't notice when the
 * two drift apart.
 */
#include "FloatAwayText.h"
#include "LetterWidgets.h"
#include "SharedColors.h"
#include "engine/node/component_classes.h"

void RegisterTextWidgets() {
    RegisterComponent<FloatAwayText>("FloatAwayText");
    RegisterComponent<OutlineWithSharedColor>("OutlineWithSharedColor");
    RegisterComponent<ShadowWithSharedColor>("ShadowWithSharedColor");
    RegisterComponent<TextWithSharedColor>("TextWithSharedColor");
    RegisterComponent<UIBendWidget>("UIBendWidget");
    RegisterComponent<UICurveWidget>("UICurveWidget");
    RegisterComponent<UIScaleLettersByIndexWidget>("UIScaleLettersByIndexWidget");
    RegisterComponent<UIScaleLettersFromLeftWidget>("UIScaleLettersFromLeftWidget");
    RegisterComponent<UIScaleLettersFromRightWidget>("UIScaleLettersFromRightWidget");
}
