// Makes a mesh narrower towards its lower edge, which is a point at 1.
#pragma once
class MeshData;

void Taper(MeshData& mesh, float amount);
