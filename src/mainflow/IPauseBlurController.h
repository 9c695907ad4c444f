// Creates the blurred picture that reward views have as their background: of the place, or of the
// level that is being played.
#pragma once

enum class ExcludeCharacter { No, Yes };

struct IPauseBlurController {
    virtual ~IPauseBlurController() = default;
    virtual void GeneratePauseImage(ExcludeCharacter excludeCharacter) = 0;  // takes several frames
};
