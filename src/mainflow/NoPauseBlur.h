// Stands in until there is a place to blur.
#pragma once
#include "IPauseBlurController.h"

struct NoPauseBlur : IPauseBlurController {
    void GeneratePauseImage(ExcludeCharacter) override {}
};
