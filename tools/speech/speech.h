// Makes the sounds of spoken lines, with the names by which the game asks for them.
#pragma once
#include "story/media/speech/SpeechLines.h"

#include <map>
#include <string>

// Returns the lines by the names of their files. Throws an error if two lines have the same name.
std::map<std::string, SpeechLine> LinesByFileName(const SpeechLines& lines);
std::string MakeSpeech(const SpeechLine& line);  // the bytes of an MPEG audio file
