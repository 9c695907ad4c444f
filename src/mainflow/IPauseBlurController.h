// Creates the blurred picture of the place that reward views have as their background.
#pragma once

enum class ExcludeCharacter { No, Yes };

struct IPauseBlurController {
    virtual ~IPauseBlurController() = default;
    virtual void GeneratePauseImage(ExcludeCharacter excludeCharacter) = 0;  // takes several frames
};
