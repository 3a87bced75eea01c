# folder(engine/scene USES engine/time LIBRARIES SDL2)
#
# Makes src/engine/scene a target of its own. Its files can include from their own folder and from those that
# it uses, with what these use; any other include does not build. For that, each target sees a folder of links
# in place of src/. Targets are object libraries: from an archive the linker would drop the classes that only
# templates name.
function(folder path)
  cmake_parse_arguments(folder "" "" "USES;LIBRARIES" ${ARGN})
  string(REPLACE / - target ${path})

  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${path}/*.cpp)
  set(tests ${sources})
  list(FILTER sources EXCLUDE REGEX "_test\\.cpp$")
  list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
  set_property(GLOBAL APPEND PROPERTY folder_tests ${tests})

  set(view ${CMAKE_BINARY_DIR}/include/${target})
  cmake_path(GET path PARENT_PATH parent)
  file(MAKE_DIRECTORY ${view}/${parent})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${path} ${view}/${path} SYMBOLIC)

  list(TRANSFORM folder_USES REPLACE / -)
  if(NOT sources)  # only headers
    add_library(${target} INTERFACE)
    target_include_directories(${target} INTERFACE ${view})
    target_link_libraries(${target} INTERFACE ${folder_USES})
    return()
  endif()
  add_library(${target} OBJECT ${sources})
  target_include_directories(${target} PUBLIC ${view})
  target_link_libraries(${target} PUBLIC ${folder_USES} PRIVATE ${folder_LIBRARIES})
  set_property(GLOBAL APPEND PROPERTY folders ${target})

  get_property(first GLOBAL PROPERTY first_folder)
  if(first)
    target_precompile_headers(${target} REUSE_FROM ${first})
  else()
    target_precompile_headers(${target} PRIVATE ${CMAKE_SOURCE_DIR}/src/precompiled.h)
    set_property(GLOBAL PROPERTY first_folder ${target})
  endif()
endfunction()
