// What the sources of this room share, and nobody else includes.
#pragma once
#include "bodies.h"

#include <btBulletDynamicsCommon.h>

inline btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btTransform ToBullet(Vector3 place, const Turn& turn) {
    return btTransform({turn.x, turn.y, turn.z, turn.w}, ToBullet(place));
}
