// The components of the whole engine, under the names that templates give them.
#pragma once

void RegisterEngine();  // a second time does nothing: tests start several programs in one process
