// The player chooses how something looks, in the middle of a scene.
#pragma once
#include "story/cutscenes/CutsceneData.h"

struct ChooseCustomizationActionData : ActionData {};
