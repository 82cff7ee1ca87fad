#include "shell/developers/csv_exporter.h"
#include <gtest/gtest.h>

TEST(CsvExporter, MakesADictionary)
{
    EXPECT_EQ(CSVExporter::DictionaryOf("KEY_OK,OK\n\nKEY_OOPS,\"Oops, again\"\n"),
              "{\n\t\"KEY_OK\":\"OK\",\n\t\"KEY_OOPS\":\"Oops, again\"\n}");
    EXPECT_ANY_THROW(CSVExporter::DictionaryOf("KEY_OK,OK\nno text"));
}
