// Registers the components of this folder under their names in templates.
#pragma once

void RegisterDrawing();
