// What this machine answers. Only the host asks it; the game reads hostFacts.
#pragma once
#include "facts.h"

void AskPlatform(HostFacts& facts);
void AskPlatformAgain(HostFacts& facts);  // what changes while the program runs

// Language and country of a locale as the environment names it: "de_AT.UTF-8".
void SetLocale(HostFacts& facts, std::string_view locale);
// As players write it: "de", "pt-BR", "zh_Hans". Says which there are if this isn't one.
std::string ChooseLanguage(HostFacts& facts, std::string_view code);
