#pragma once
#include "story/customization/items/IConfirmItemFlowFactory.h"

// Sells an outfit.
struct IOutfitsBuyConfirmationFlowFactory : IConfirmItemFlowFactory {};
