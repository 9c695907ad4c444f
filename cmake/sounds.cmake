# Makes the sounds out of the recipes in content/sounds, beside the other content that ships.
file(GLOB sound_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/sounds/*.cpp)
add_executable(sounds ${sound_sources})
pkg_check_modules(vorbisenc REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
target_link_libraries(sounds PRIVATE tool_foundation PkgConfig::vorbisenc)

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

# What has lost its recipe must not ship.
file(GLOB_RECURSE old ${sounds}/*.ogg)
list(REMOVE_ITEM old ${made})
if(old)
    file(REMOVE ${old})
endif()
