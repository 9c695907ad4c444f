// Makes the blurred picture of the place that lies behind views around a level.
#pragma once

enum class ExcludeCharacter { No, Yes };

struct IPauseBlurController {
    virtual ~IPauseBlurController() = default;
    virtual void GeneratePauseImage(ExcludeCharacter excludeCharacter) = 0;  // in frames to come
};
