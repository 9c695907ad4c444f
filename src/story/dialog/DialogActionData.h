// A line that somebody says in a scene.
#pragma once
#include "story/cutscenes/CutsceneData.h"

struct DialogActionData : ActionData {};
