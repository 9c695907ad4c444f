# Lists the scenes below content/Cutscenes beside the other content that ships. The first folder of a scene's path is the
# episode in whose archive it lies. Nobody lists the people in them yet.
set(scenes ${CMAKE_SOURCE_DIR}/content/Cutscenes)
file(GLOB homeless CONFIGURE_DEPENDS ${scenes}/*.json)
if(homeless)
    message(FATAL_ERROR "A scene belongs into the folder of its episode: ${homeless}")
endif()
file(GLOB_RECURSE listed CONFIGURE_DEPENDS RELATIVE ${scenes} ${scenes}/*.json)
list(TRANSFORM listed REPLACE "^(([^/]+)/.+)\\.json$" "{ \"id\": \"\\1\", \"episode\": \"\\2\" }")
list(JOIN listed ",\n    " listed)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/content/CutsceneInfoDatabase/CutsceneInfoDatabase.json @ONLY CONTENT
"{ \"infos\": [\n    @listed@\n] }\n")
