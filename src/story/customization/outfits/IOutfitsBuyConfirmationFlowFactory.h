#pragma once
#include "story/customization/IConfirmItemFlowFactory.h"

// Sells an outfit.
struct IOutfitsBuyConfirmationFlowFactory : IConfirmItemFlowFactory {};
