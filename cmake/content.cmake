# Puts what the game reads as text beside the other content that ships: all of content/ but the sources of pictures,
# the recipes of sounds and the translators' files.
function(game_texts folder)
    file(MAKE_DIRECTORY ${folder})
    file(GLOB all CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
    list(REMOVE_ITEM all ${CMAKE_SOURCE_DIR}/content/pictures ${CMAKE_SOURCE_DIR}/content/sounds
         ${CMAKE_SOURCE_DIR}/content/Languages)
    # The build writes into this one too.
    file(GLOB shared CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Episodes/*)
    list(REMOVE_ITEM all ${CMAKE_SOURCE_DIR}/content/Episodes)
    file(MAKE_DIRECTORY ${folder}/Episodes)
    foreach(source ${all} ${shared})
        file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR}/content ${source})
        file(CREATE_LINK ${source} ${folder}/${name} COPY_ON_ERROR SYMBOLIC)
    endforeach()
endfunction()
