// Shared by the sources of this folder. Don't include it anywhere else.
#pragma once
#include "bodies.h"

#include <box2d/box2d.h>

inline b2Vec2 ToBox2d(Vector2 v) { return {v.x, v.y}; }
inline Vector2 FromBox2d(const b2Vec2& v) { return {v.x, v.y}; }

inline b2BodyType ToBox2d(physics::Moves moves) {
    constexpr b2BodyType types[] = {b2_staticBody, b2_kinematicBody, b2_dynamicBody};
    return types[int(moves)];
}
