// Makes a mesh narrower towards its lower edge. With an amount of 1, that edge is a point.
#pragma once
class MeshData;

void Taper(MeshData& mesh, float amount);
