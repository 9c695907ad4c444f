# Puts the files that the game reads as text next to the other content that ships. That's all of
# content/ except the sources of pictures, shapes and archives, the recipes of sounds, and the
# translators' files. No folder in content/ may have the name of one that the build makes, such as
# "fonts" or "Audio", because it would replace that one.
function(game_texts folder)
    file(MAKE_DIRECTORY ${folder})
    file(GLOB all CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
    list(REMOVE_ITEM all ${CMAKE_SOURCE_DIR}/content/pictures ${CMAKE_SOURCE_DIR}/content/sounds
         ${CMAKE_SOURCE_DIR}/content/shapes ${CMAKE_SOURCE_DIR}/content/icon.svg
         ${CMAKE_SOURCE_DIR}/content/Languages ${CMAKE_SOURCE_DIR}/content/Archives.json)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Archives.json)
    file(READ ${CMAKE_SOURCE_DIR}/content/Archives.json rows)
    string(REGEX MATCHALL "from: \"[^/\"]+" packed "${rows}")
    list(TRANSFORM packed REPLACE "from: \"" "${CMAKE_SOURCE_DIR}/content/")
    list(REMOVE_ITEM all ${packed})
    # Deletes links to files and folders that are gone, or the built content couldn't be copied.
    file(GLOB links ${folder}/*)
    foreach(link ${links})
        if(IS_SYMLINK ${link} AND NOT EXISTS ${link})
            file(REMOVE ${link})
        endif()
    endforeach()
    # A folder that was linked before may be packed now, or the other way round.
    foreach(source ${packed})
        cmake_path(GET source FILENAME name)
        if(IS_SYMLINK ${folder}/${name})
            file(REMOVE ${folder}/${name})
        endif()
    endforeach()
    foreach(source ${all})
        file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR}/content ${source})
        if(IS_DIRECTORY ${folder}/${name} AND NOT IS_SYMLINK ${folder}/${name})
            file(REMOVE_RECURSE ${folder}/${name})
        endif()
        file(CREATE_LINK ${source} ${folder}/${name} RESULT failure SYMBOLIC)
        if(failure)
            list(APPEND copies ${source})
        endif()
    endforeach()
    # exFAT and FAT32 have no links. There, the files are copied again after each change in
    # content/.
    if(copies)
        file(COPY ${copies} DESTINATION ${folder})
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${sources})
    endif()
endfunction()
