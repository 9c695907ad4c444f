// Marks the floor that people stand on, for developers who build places.
#pragma once
#include "engine/node/component.h"

class SceneFloor final : public Component {};
