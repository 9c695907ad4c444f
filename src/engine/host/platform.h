// Reads facts about this machine. Only for the host: the game reads hostFacts.
#pragma once
#include "facts.h"

void ReadMachineFacts(HostFacts& facts);
void UpdateMachineFacts(HostFacts& facts);  // only those that change while the program runs

// Sets language and country from a locale such as "de_AT.UTF-8".
void SetLocale(HostFacts& facts, std::string_view locale);
// Takes a code as players write it: "de", "pt-BR", "zh_Hans". Returns an error that lists the known
// ones, or an empty string.
std::string ChooseLanguage(HostFacts& facts, std::string_view code);
