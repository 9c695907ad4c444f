// Whether a stretch of the story up to a task contains the task itself.
#pragma once

enum class IncludeTask : bool { No, Yes };
