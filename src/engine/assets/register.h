// Registers this module's components under the names that templates use.
#pragma once

void RegisterInstantiators();
