# Makes sounds from the recipes in content/sounds, next to the other content that ships.
file(GLOB sound_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/sounds/*.cpp)
list(REMOVE_ITEM sound_sources ${CMAKE_SOURCE_DIR}/tools/sounds/main.cpp)
add_library(tools_sounds STATIC ${sound_sources})
pkg_check_modules(vorbisenc REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
target_include_directories(tools_sounds PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_sounds PUBLIC tool_foundation PRIVATE PkgConfig::vorbisenc)
target_compile_options(tools_sounds PRIVATE -O2)  # songs are long
add_executable(sounds tools/sounds/main.cpp)
target_link_libraries(sounds PRIVATE tools_sounds)
target_link_options(sounds PRIVATE ${unchecked_linking})
game_tests(tools/sounds tools/sounds)

set(recipes ${CMAKE_SOURCE_DIR}/content/sounds)
set(sounds ${CMAKE_BINARY_DIR}/content/sounds)
file(GLOB_RECURSE names CONFIGURE_DEPENDS RELATIVE ${recipes} ${recipes}/*.json)
list(TRANSFORM names REPLACE "\\.json$" "")
set(made "")
foreach(name ${names})
    add_custom_command(OUTPUT ${sounds}/${name}.ogg
                       COMMAND sounds ${recipes}/${name}.json ${sounds}/${name}.ogg
                       DEPENDS sounds ${recipes}/${name}.json COMMENT "Making the sound ${name}" VERBATIM)
    list(APPEND made ${sounds}/${name}.ogg)
endforeach()
add_custom_target(sound_files ALL DEPENDS ${made})

# Deletes sounds whose recipes are gone, so that they don't ship.
file(GLOB_RECURSE old ${sounds}/*.ogg)
list(REMOVE_ITEM old ${made})
if(old)
    file(REMOVE ${old})
endif()

# Writes the list in which the game looks up sounds, effects and music by name. The list also says
# which archive each of them is in; all are in the same one. Its name must match sharedArchiveId in
# src/cloud/content/ArchivesAndSharedFiles.cpp, otherwise the game has no sounds.
set(listed "")
foreach(folder sounds SoundEffects Music)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content/${folder}
         ${CMAKE_SOURCE_DIR}/content/${folder}/*.json)
    list(APPEND listed ${files})
endforeach()
list(TRANSFORM listed REPLACE "(.+)\\.json$" "\"\\1\"")
list(TRANSFORM listed REPLACE ".+" "0" OUTPUT_VARIABLE archives)
list(JOIN listed ", " listed)
list(JOIN archives ", " archives)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/content/Audio/AudioBundleDatabase.json @ONLY CONTENT
"{ \"audioAssetGUIDs\": [@listed@], \"audioAssetBundleIDLookups\": [@archives@], \"uniqueBundleIDs\": [\"Shared\"] }\n")
