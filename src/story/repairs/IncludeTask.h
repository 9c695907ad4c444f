// Whether a part of the story that ends with a task includes the task itself.
#pragma once

enum class IncludeTask : bool { No, Yes };
