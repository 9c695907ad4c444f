// Creates the blurred picture of the place that is the background of views around a level.
#pragma once

enum class ExcludeCharacter { No, Yes };

struct IPauseBlurController {
    virtual ~IPauseBlurController() = default;
    virtual void GeneratePauseImage(ExcludeCharacter excludeCharacter) = 0;  // over the next frames
};
